// The values that cards of the to-do app never show. They are small, so they share one file that is loaded late.
import * as plain from './plainCardValues';
import * as relations from './relationCardValues';
import { TextCardValue } from './TextCardValue';
import './cardValues.css';

export const cardValues = { ...plain, ...relations, TextCardValue };

// The values that no card of the to-do app shows. They are small, so they come together.
import * as plain from './plainCardValues';
import * as relations from './relationCardValues';
import { TextCardValue } from './TextCardValue';
import './cardValues.css';

export const cardValues = { ...plain, ...relations, TextCardValue };

import '@/css/app.css';
import { Scope } from '@/shell/Scope';
import { startPage } from './startPage';

startPage(new Scope());

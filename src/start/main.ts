import '@/css/app.css';
import { globals } from '@/shell/globals';
import { Scope } from '@/shell/Scope';
import { providePhoneServices } from './shells/startShells';
import { startPage } from './startPage';

const start = () => startPage(new Scope());

if (globals.isMobileApp) void providePhoneServices().catch(console.error).then(start);
else start();

export { AdminLayout } from './AdminLayout';
export { adminPages } from './adminPages';

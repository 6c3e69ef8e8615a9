/** Joins the names that apply: `classNames('row', isOpen && 'row--open')`. */
export const classNames = (...names: unknown[]) => names.filter(name => name && typeof name === 'string').join(' ');

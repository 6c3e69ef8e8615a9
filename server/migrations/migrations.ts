const files = import.meta.glob<string>('./*/*.sql', { query: '?raw', import: 'default', eager: true });

/**
 * Every script by its name, such as `002/feeds`. A database remembers the names that it has seen, so a script that was
 * released is never edited or renamed: a later change of the schema is a new file.
 */
export const migrations: Record<string, string> = Object.fromEntries(
  Object.entries(files).map(([file, script]) => [file.slice('./'.length, -'.sql'.length), script]),
);

const scripts = import.meta.glob<string>('./*/*.sql', { query: '?raw', import: 'default', eager: true });

/**
 * One script for each numbered folder, joined from its files. A database remembers how many it has seen, so a folder
 * that was released never changes: a later change of the schema is the next folder.
 */
export const migrations: string[] = [];

for (const file of Object.keys(scripts).sort()) {
  const index = Number.parseInt(file.slice('./'.length), 10) - 1;
  migrations[index] = `${migrations[index] ?? ''}${scripts[file]}\n`;
}

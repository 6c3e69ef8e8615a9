/** Runs steps of the start that the page can live without: one that fails is logged and stops no other. */
export function runBlocks<Input extends unknown[]>(blocks: ((...input: Input) => unknown)[], ...input: Input): void {
  for (const block of blocks) (async () => block(...input))().catch(console.error);
}

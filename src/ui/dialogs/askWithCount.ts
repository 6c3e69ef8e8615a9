/**
 * Asks a question that names a number. If the number is higher after the answer, because others have added something
 * meanwhile, it is asked again with the new one. So nothing happens to more than the person has agreed to.
 */
export async function askWithCount(
  count: number,
  ask: (count: number) => Promise<unknown>,
  countAgain: () => number | Promise<number>,
): Promise<void> {
  let agreed: number;
  do {
    agreed = count;
    await ask(agreed);
    count = await countAgain();
  } while (count > agreed);
}

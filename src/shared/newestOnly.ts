/**
 * Guards answers that can arrive late. Call the guard before each request; the test that it returns stays true
 * until the guard is called again.
 */
export function newestOnly(): () => () => boolean {
  let newest = 0;
  return () => {
    const own = ++newest;
    return () => own === newest;
  };
}

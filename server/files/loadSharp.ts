/** The picture library. Its cache would keep the last pictures unfolded, each of which may take hundreds of megabytes. */
export async function loadSharp() {
  const { default: sharp } = await import('sharp');
  sharp.cache(false);
  return sharp;
}

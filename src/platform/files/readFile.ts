// As text or bytes, a blob reads itself: `text()` and `arrayBuffer()`.

function readFileAsDataURL(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.addEventListener('loadend', () => (reader.error ? reject(reader.error) : resolve(reader.result as string)));
    reader.readAsDataURL(file);
  });
}

/** A media type may hold commas; Base64 holds none. */
export const readFileAsBase64 = async (file: Blob) => (await readFileAsDataURL(file)).replace(/^.*,/, '');

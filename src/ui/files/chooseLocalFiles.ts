/** Opens the browser's chooser, from within a click. It needs no element of the caller, so a menu may close meanwhile. */
export function chooseLocalFiles({ multiple = false, imageOnly = false, accept = '' }): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', hidden: true, multiple });
  input.accept = imageOnly ? 'image/*' : accept;
  // Safari forgets the choice of an input that is not on the page.
  document.body.append(input);
  input.addEventListener('click', event => event.stopPropagation());

  return new Promise(resolve => {
    function finish() {
      input.remove();
      resolve([...(input.files ?? [])]);
    }
    input.addEventListener('change', finish);
    input.addEventListener('cancel', finish);
    input.click();
  });
}

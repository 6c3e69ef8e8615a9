const style = 'width: 100%; min-height: 500px;background: transparent; border: 1px solid #ccc;';
const fallback = "Your browser doesn't support iframes. Click here to open the content in a new tab.";

/** For the markup of any site. `URL` has encoded every quote and bracket, so the address cannot end its attribute. */
export function embedCodeOf(address: string): string {
  const { href } = new URL(address);
  return `<iframe src="${href}" style="${style}" allowfullscreen><a href="${href}" target="_blank">${fallback}</a></iframe>`;
}

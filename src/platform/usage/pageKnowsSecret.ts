const inQuery = /[?&](token|ticket|nonce|hash|requestKey)=/;
const inPath = /\/(emails\/verify|passwordreset\/finish|organization-(invite|acquisition))\//;

/** Whether an address of ours, such as a link from a mail, lets whoever reads it act for somebody. */
const holdsSecret = (address: string): boolean => inQuery.test(address) || inPath.test(address);

/** Outside scripts read the page's address and the one before it, so they must not run here. */
export const pageKnowsSecret = (): boolean => [location.href, document.referrer].some(holdsSecret);

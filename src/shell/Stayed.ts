/** Rejects a change of route that a guard has answered with "stay". */
export class Stayed extends Error {}

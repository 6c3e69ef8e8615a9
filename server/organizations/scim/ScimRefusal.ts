import { Refusal } from '../../core/Refusal';

type Fault = 'invalidFilter' | 'invalidPath' | 'invalidSyntax' | 'invalidValue' | 'noTarget';

/** A request that is no sound SCIM. Identity providers tell faults apart by `scimType`. */
export class ScimRefusal extends Refusal {
  constructor(
    readonly scimType: Fault,
    description: string,
  ) {
    super('BAD_REQUEST', description);
  }
}

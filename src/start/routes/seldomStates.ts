import * as accountStates from './accountStates';
import * as adminStates from './adminStates';
import * as documentationStates from './documentationStates';
import * as oAuthStates from './oAuthStates';
import * as organizationStates from './organizationStates';
import * as teamsStates from './teamsStates';
import * as templateStates from './templateStates';

/** Few visits begin with one of these, so their code is fetched after the first screen, or with its own route. */
export const seldomStates = {
  ...accountStates,
  ...adminStates,
  ...documentationStates,
  ...oAuthStates,
  ...organizationStates,
  ...teamsStates,
  ...templateStates,
};

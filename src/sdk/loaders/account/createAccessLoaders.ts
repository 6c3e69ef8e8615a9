/*
 * Loads the accesses to lists, workspaces and organizations. For a workspace or an organization,
 * `sources` describes two ways to the same set, the host's copy and a refresh from the server, and
 * `fromEither` is given both. An answer is written to the host first and then read back from
 * there.
 */
import type { AccessesWithHolders } from '@/shared/records/access';
import { asWholeAnswer } from '../../core/engine/asWholeAnswer';
import { setHolders } from '../../core/engine/createMerges';
import type { HostContext } from '../../core/HostContext';
import type { Loaders } from '../../core/protocol/loads';
import { fromEither, notFound, storeInBackground } from '../fallbacks';
import { loadSetOfList } from '../lists/loadSetOfList';

type AccessLoaders = Pick<
  Loaders,
  'ACCESSES' | 'ACCESSES_PER_LIST' | 'ACCESSES_PER_WORKSPACE' | 'ACCESSES_PER_ORGANIZATION'
>;

export function createAccessLoaders(host: HostContext): AccessLoaders {
  const { data, serverData, rest } = host;

  function sources(
    table: 'workspaceAccesses' | 'organizationAccesses',
    id: number,
    ask: () => Promise<AccessesWithHolders>,
  ) {
    const accesses = data[table](id);
    return {
      // A set that was never stored is not an empty one, so it is reported as not found instead of
      // as nobody having access.
      copy: () => (accesses.isKnown ? accesses.all() : notFound()),
      async server() {
        await host.refresh([serverData[table](id)], ask, async answer =>
          storeInBackground(
            host.write(draft => {
              // The holders go into the same write as the accesses that refer to them, so that the
              // two are stored together.
              setHolders(draft, answer);
              // The answer is the complete set, so it takes the place of the old one instead of
              // being added to it.
              draft[table](id).replace(answer.accesses);
            }, asWholeAnswer(accesses)),
          ),
        );
        // Reads the host's data instead of passing on the answer, so that callers get the same
        // records as from the copy.
        return accesses.all();
      },
    };
  }

  return {
    ACCESSES: { load: () => host.userResources.getAccesses() },
    ACCESSES_PER_LIST: { load: ({ listId }) => loadSetOfList(host, 'listAccesses', listId) },
    ACCESSES_PER_WORKSPACE: {
      load({ workspaceId }) {
        const ask = () => rest('GET workspaces/:workspaceAllId/accesses', { params: { workspaceAllId: workspaceId } });
        return fromEither('server', sources('workspaceAccesses', workspaceId, ask));
      },
    },
    ACCESSES_PER_ORGANIZATION: {
      load({ organizationId }) {
        const ask = () => rest('GET organizations/:organizationId/accesses', { params: { organizationId } });
        return fromEither('server', sources('organizationAccesses', organizationId, ask));
      },
    },
  };
}

import { seededRandom } from '@/shared/testing/seededRandom';
import { testSeeds } from '@/sdk/histories/testing/testSeeds';
import { Colleague } from './testing/Colleague';
import { createShop, wares } from './testing/createShop';
import { Sitting } from './testing/Sitting';
import { sittingDeeds } from './testing/sittingDeeds';
import { startApp } from './testing/startApp';
import { watchSight } from './testing/watchSight';

const screens = ['table', 'gantt', 'board', 'list'] as const;
const STEPS = 6;
/** High enough for all entries. */
const viewport = { width: 1280, height: 1800 };

testSeeds('what one person types, ticks and archives is what the page shows, whatever another one does meanwhile', {
  seeds: 2,
  steps: screens.length * STEPS,
  timeForCutting: 150_000,

  async begin() {
    const { server, open } = await startApp({ serviceWorkers: 'block' });
    const register = (name: string) => server.register(name, { appType: 'base' });
    const [ann, bob] = [await register('Ann'), await register('Bob')];
    const device = await open({ site: 'base', as: ann, prepare: watchSight, viewport });
    const { page } = device;
    let patience = 30_000;

    return async (seed, steps, log) => {
      const note = (text: string) => void log.push(text);
      try {
        for (const [index, screen] of screens.entries()) {
          const own = steps.filter(step => Math.floor(step / STEPS) === index);
          if (own.length === 0) continue;
          note(`A ${screen} with ${wares.join(', ')}:`);
          const shop = await createShop(screen, ann, bob);
          const colleague = new Colleague({ server, account: bob, shop, page, note });
          const sitting = new Sitting({ device, account: ann, shop, colleague, note, patience });
          await sitting.begin();
          for (const step of own) {
            await colleague.arrived();
            sitting.random = seededRandom(seed * 1000 + step);
            await sittingDeeds(sitting, shop);
          }
          await sitting.hasKeptAll();
        }
      } finally {
        // Cutting down would take too long otherwise.
        patience = 5000;
      }
    };
  },
});

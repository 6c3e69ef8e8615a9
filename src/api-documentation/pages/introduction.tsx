import { serverSetup$ } from '@/platform/serverSetup';
import { Link } from '@/shell/components/Link';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { TextRow } from '../kit/TextRow';

/** Written out, so that nobody who gathers addresses finds it. */
const spelledOut = (address: string) => address.replace('@', ' [at] ').replaceAll('.', ' [dot] ');

export function IntroductionPage() {
  const { supportEmailAddress } = serverSetup$.getValue();
  return (
    <VoxnikUiListSection>
      <TextRow>
        <p>
          Hello, and welcome to the Voxnik API! Here you find every resource that Voxnik works with, what can be done
          with it, and how to build it into your own apps and tools.
        </p>
        <p>
          All our apps, for the web, the desktop and the phone, are built on this same interface. Whatever they do, you
          can do too: open the network panel of your browser, watch what the app sends, and send the same.
        </p>
        <p>
          It need not be a whole app. A small script that saves you five minutes a day, or a bridge to a tool that you
          already use, is just as welcome.
        </p>
        <p>
          The best place to start is to <Link href="/docs/api/overview/authentication">get authenticated</Link>.
          {supportEmailAddress && ` Questions and suggestions reach us at ${spelledOut(supportEmailAddress)}.`}
        </p>
      </TextRow>
    </VoxnikUiListSection>
  );
}

import type { SignInProvider } from '@/shared/constants/signInProviders';
import { Icon } from './Icon';

const googleStrokes = {
  '#ea4335': 'M17.7 6.3A8 8 0 0 0 4.8 8.4',
  '#fbbc05': 'M4.8 8.4a8 8 0 0 0 0 7.2',
  '#34a853': 'M4.8 15.6a8 8 0 0 0 12.5 2.4',
  '#4285f4': 'M17.3 18A8 8 0 0 0 20 12h-8',
};

export function ProviderIcon({ provider }: { provider: SignInProvider }) {
  if (provider.name !== 'google') return <Icon name={`fa ${provider.icon}`} />;
  return (
    <svg class="voxnik-icon" viewBox="0 0 24 24" fill="none" stroke-width="3.8" aria-hidden>
      {Object.entries(googleStrokes).map(([color, path]) => (
        <path key={color} stroke={color} d={path} />
      ))}
    </svg>
  );
}

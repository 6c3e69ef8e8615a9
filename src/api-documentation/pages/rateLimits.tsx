import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { JsonSample } from '../kit/CodeSample';
import { TextRow } from '../kit/TextRow';
import { tooManyRequests } from './errorSamples';

export const RateLimitsPage = () => (
  <>
    <VoxnikUiListSection>
      <TextRow>
        <p>Requests are limited, so that the servers stay quick for everybody:</p>
        <ul>
          <li>200 requests a minute for each user. An app that acts for a user counts for that user.</li>
          <li>500 requests a minute for each IP address.</li>
          <li>Some routes have further, stricter limits.</li>
        </ul>
      </TextRow>
    </VoxnikUiListSection>
    <VoxnikUiListSection header="Rate Limits in Headers">
      <TextRow>
        <p>
          Three headers of each answer say where you stand. Use them to stay within the limits, or be prepared for
          errors.
        </p>
        <ul>
          <li>
            <code>x-ratelimit-limit</code>: the limit that holds for this request.
          </li>
          <li>
            <code>x-ratelimit-remaining</code>: what is left of it.
          </li>
          <li>
            <code>x-ratelimit-reset</code>: when the count begins anew, in seconds since 1970 (Unix time).
          </li>
        </ul>
      </TextRow>
    </VoxnikUiListSection>
    <VoxnikUiListSection header="Errors">
      <TextRow>
        <p>Once an access token or an API key has exceeded its limit, requests are answered like this:</p>
      </TextRow>
      <TextRow>
        <JsonSample value={tooManyRequests} />
      </TextRow>
    </VoxnikUiListSection>
  </>
);

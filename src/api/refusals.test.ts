import { expect, test } from 'vitest';
import { ApiError } from './problems';
import { messagingErrorMessage } from './refusals';

const refusal = (body: object | null, status = 409) => new ApiError('Server says no', status, body);

test.each<[unknown, string]>([
  [refusal({ code: 'message_not_found' }, 404), 'Wiadomość już nie istnieje.'],
  [refusal({ code: 'blank' }, 404), 'Rozmowa nie istnieje albo nie masz do niej dostępu.'],
  [refusal({ code: 'blank' }, 429), 'Za dużo prób w krótkim czasie. Spróbuj za chwilę.'],
  [refusal({ code: 'constructor' }, 403), 'zapas'],
  [refusal(null, 500), 'zapas'],
  [refusal({ code: 'network' }, 0), 'zapas'],
  [new TypeError('Network request failed'), 'Brak połączenia. Spróbuj ponownie.'],
  [new Error('whatever'), 'zapas'],
])('%s reads "%s"', (failure, text) => expect(messagingErrorMessage(failure, 'zapas')).toBe(text));

import { apiUrl, authHeaders } from '#/api/client';
import type { ImageSource } from '#/platform/files/ImageView';

/**
 * A picture of the service, read with the person's rights. The view loads anew whenever it gets another object, so keep
 * one for as long as it shows the same picture. The cache knows it by its address, whatever the token.
 */
export function authorizedImageSource(url: string): ImageSource {
  const uri = apiUrl(url);
  return { uri, headers: authHeaders(), cacheKey: uri };
}

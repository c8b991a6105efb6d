import { onlineManager } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { refreshAccessToken, apiUrl, authHeaders } from '#/api/client';
import { ImageView, type ImageSource } from '#/platform/files/ImageView';
import type { Named } from '#/ui/named';

/**
 * A picture from the service, requested with the person's token. The view reloads whenever it gets a new object, so
 * keep the same one while the picture is the same. It is cached by its address, whatever the token.
 */
function authorizedImageSource(url: string): ImageSource {
  const uri = apiUrl(url);
  return { uri, headers: authHeaders(), cacheKey: uri };
}

/** Pictures that fail together have probably hit an expired token: renewing it once is enough for all of them. */
const IMAGE_REFRESH_MIN_MS = 30_000;

let running: Promise<void> | null = null;
let endedAt = -Infinity;

/** Renews the token for pictures, unless that was just done. Never fails. */
function renewImageRights(): Promise<void> {
  if (running) return running;
  if (Date.now() - endedAt < IMAGE_REFRESH_MIN_MS) return Promise.resolve();
  const settle = () => {
    endedAt = Date.now();
    running = null;
  };
  running = refreshAccessToken().then(settle, settle);
  return running;
}

type Look = Named & {
  contentFit?: 'cover' | 'contain';
  style?: StyleProp<ImageStyle>;
};

type Remote = {
  /** A path of the API, or an absolute address. */
  url: string;
  /** The address of its thumbnail, shown until the picture has loaded. */
  preview?: string;
};

const look = ({ contentFit = 'cover', style, accessibilityLabel }: Look) =>
  ({
    contentFit,
    style,
    accessibilityLabel,
    cachePolicy: 'memory-disk',
    transition: 120,
  }) as const;

function RemoteImage({ url, preview, onError, ...props }: Remote & Look & { onError: () => void }) {
  const [source] = useState(() => authorizedImageSource(url));
  const [placeholder] = useState(() => preview && authorizedImageSource(preview));
  return (
    <ImageView
      source={source}
      placeholder={placeholder || undefined}
      placeholderContentFit={props.contentFit}
      onError={onError}
      {...look(props)}
    />
  );
}

type Props = Remote &
  Look & {
    localUri?: string | null;
    /** The second attempt failed as well. */
    onFailed?: () => void;
  };

/**
 * A picture from the service, or its copy on this device. If it fails, it is tried once more with a new token, and
 * again when the connection is back. Without a label it is decorative.
 */
export function AuthorizedImage({ localUri, onFailed, ...props }: Props) {
  const { url } = props;
  const [lostUri, setLostUri] = useState<string | null>(null);
  const [triedAgain, setTriedAgain] = useState<string | null>(null);
  const [hasFailed, setFailed] = useState(false);
  // A picture that failed offline is tried again once the device is online.
  useEffect(() => {
    if (!hasFailed) return;
    return onlineManager.subscribe((isOnline) => {
      if (!isOnline) return;
      setFailed(false);
      setTriedAgain(null);
    });
  }, [hasFailed]);
  if (localUri && localUri !== lostUri)
    return <ImageView source={localUri} onError={() => setLostUri(localUri)} {...look(props)} />;

  const isSecondTry = triedAgain === url;
  const tryAgain = () => void renewImageRights().then(() => setTriedAgain(url));
  const giveUp = () => {
    setFailed(true);
    onFailed?.();
  };
  return <RemoteImage key={`${url} ${isSecondTry}`} {...props} onError={isSecondTry ? giveUp : tryAgain} />;
}

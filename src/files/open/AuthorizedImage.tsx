import { onlineManager } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { refreshAccessToken, apiUrl, authHeaders } from '#/api/client';
import { ImageView, type ImageSource } from '#/platform/files/ImageView';

/**
 * A picture of the service, read with the person's rights. The view loads anew whenever it gets another object, so keep
 * one for as long as it shows the same picture. The cache knows it by its address, whatever the token.
 */
function authorizedImageSource(url: string): ImageSource {
  const uri = apiUrl(url);
  return { uri, headers: authHeaders(), cacheKey: uri };
}

/** Pictures that fail together have most likely met an expired token: one new one serves them all. */
const IMAGE_REFRESH_MIN_MS = 30_000;

let running: Promise<void> | null = null;
let endedAt = -Infinity;

/** Renews the rights with which pictures are read, unless that was done a moment ago. Never fails. */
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

type Look = {
  contentFit?: 'cover' | 'contain';
  style?: StyleProp<ImageStyle>;
  /** Without one the picture is decoration. */
  accessibilityLabel?: string;
};

type Remote = {
  /** A path of the API, or an absolute address. */
  url: string;
  /** The address of its small form, shown until the picture is there. */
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
    /** The second try has failed too. */
    onFailed?: () => void;
  };

/** A picture of the service, or its copy on this device. One that fails is tried once more, with new rights,
 * and again when a lost connection is back. */
export function AuthorizedImage({ localUri, onFailed, ...props }: Props) {
  const { url } = props;
  const [lostUri, setLostUri] = useState<string | null>(null);
  const [triedAgain, setTriedAgain] = useState<string | null>(null);
  const [hasFailed, setFailed] = useState(false);
  // What failed in a tunnel is tried anew behind it.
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

import { execFileSync } from 'node:child_process';
import { expect, test } from 'vitest';

type Element = { $: Record<string, string> };

// What Android is told about the app is put together from many packages, so an update of one can change it.
test('the Android manifest asks for what the app uses and takes the links of the service', () => {
  const output = execFileSync('npx', ['expo', 'config', '--type', 'introspect', '--json'], {
    encoding: 'utf8',
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const { _internal: result } = JSON.parse(output.slice(output.indexOf('{')));
  const { manifest } = result.modResults.android.manifest;

  const wanted = (manifest['uses-permission'] as Element[])
    .filter(({ $ }) => $['tools:node'] !== 'remove')
    .map(({ $ }) => $['android:name']?.replace('android.permission.', ''));
  expect(new Set(wanted)).toEqual(
    new Set([
      'ACCESS_NETWORK_STATE',
      'BLUETOOTH',
      'CAMERA',
      'FOREGROUND_SERVICE',
      'FOREGROUND_SERVICE_CAMERA',
      'FOREGROUND_SERVICE_MEDIA_PLAYBACK',
      'FOREGROUND_SERVICE_MICROPHONE',
      'INTERNET',
      'MODIFY_AUDIO_SETTINGS',
      'POST_NOTIFICATIONS',
      'RECORD_AUDIO',
      'VIBRATE',
      'WAKE_LOCK',
    ]),
  );

  const filters = manifest.application[0].activity[0]['intent-filter'] as { data?: Element[] }[];
  const links = filters
    .flatMap(({ data = [] }) => data)
    .map(({ $ }) => `${$['android:scheme']}://${$['android:host'] ?? ''}${$['android:pathPrefix'] ?? ''}`);
  expect(links).toEqual(['pelvan2://', 'app.pelvan://', 'https://pelvan.example/app', 'https://*.pelvan.example/app']);

  const receivers = (manifest.application[0].receiver as Element[]).map(({ $ }) => $['android:name']);
  expect(receivers).toEqual(expect.arrayContaining(['.widget.NextLesson', '.widget.DayPlan', '.widget.Counters']));
}, 60_000);

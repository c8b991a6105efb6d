import { execFileSync } from 'node:child_process';
import { globSync, readFileSync } from 'node:fs';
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
      // Android 7 to 9 want it for a photo; the packages ask no newer ones.
      'WRITE_EXTERNAL_STORAGE',
    ]),
  );

  // What a permission stands for counts as needed, unless it is said to be optional.
  const optional = (manifest['uses-feature'] as Element[]).filter(({ $ }) => $['android:required'] === 'false');
  expect(optional.map(({ $ }) => $['android:name']?.replace('android.hardware.', ''))).toEqual(
    expect.arrayContaining(['camera', 'camera.autofocus', 'microphone', 'bluetooth']),
  );

  const [activity] = manifest.application[0].activity;
  expect(activity.$['android:configChanges'].split('|')).toEqual(
    expect.arrayContaining(['density', 'fontScale', 'keyboard', 'keyboardHidden', 'navigation']),
  );
  const filters = activity['intent-filter'] as { data?: Element[] }[];
  const links = filters
    .flatMap(({ data = [] }) => data)
    .map(({ $ }) => `${$['android:scheme']}://${$['android:host'] ?? ''}${$['android:pathPrefix'] ?? ''}`);
  expect(links).toEqual(['pelvan2://', 'app.pelvan://', 'https://pelvan.example/app', 'https://*.pelvan.example/app']);

  const receivers = (manifest.application[0].receiver as Element[]).map(({ $ }) => $['android:name']);
  expect(receivers).toEqual(expect.arrayContaining(['.widget.NextLesson', '.widget.DayPlan', '.widget.Counters']));
}, 60_000);

const found = (files: string, pattern: RegExp) =>
  new Set(globSync(files).flatMap((file) => [...readFileSync(file, 'utf8').matchAll(pattern)].map(([, name]) => name)));

// npm's ranges allow packages that don't compile together, or that bring the library twice.
test('what holds video calls is written for the one library that it brings', () => {
  const android = 'node_modules/{*,@*/*}/android';
  expect(found(`${android}/src/**/*.{java,kt}`, /^import (?:static )?([\w.]*\borg\.webrtc)\./gm)).toEqual(
    new Set(['org.webrtc']),
  );
  expect(found(`${android}/build.gradle`, /['"](io\.github\.webrtc-sdk:[\w-]+):/g)).toEqual(
    new Set(['io.github.webrtc-sdk:android']),
  );
});

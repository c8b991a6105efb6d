import { describe, expect, test } from 'vitest';
import {
  compareVersions,
  deferDuringCall,
  FALLBACK_STORE_URL,
  parseMobileConfig,
  shouldCheckUpdate,
  UPDATE_CHECK_INTERVAL_MS,
  updateDecision,
} from './rules';

test.each([
  ['1.2', '1.2.0', 0],
  ['1.10', '1.9', 1],
  [' v1.2.3-rc.1 ', 'V1.2.3+7', 0],
  ['1.2', '1.2.1', -1],
  ['1..2', '1', null],
  ['', '1', null],
  ['1', 12, null],
])('compares version %j with %j', (one, other, result) => {
  expect(compareVersions(one, other)).toBe(result);
});

describe('the published configuration', () => {
  test.each([[null], [[]], ['1.2'], [{}], [{ minVersion: 'soon', latestVersion: 3 }]])('%j says nothing', (body) => {
    expect(parseMobileConfig(body)).toBeNull();
  });

  test.each([
    [{ latestVersion: '2.0' }, { minVersion: '0', latestVersion: '2.0' }],
    [{ minVersion: ' v1.2-b ' }, { minVersion: 'v1.2-b', latestVersion: 'v1.2-b' }],
    [
      { minVersion: '1.5', latestVersion: '1.4' },
      { minVersion: '1.5', latestVersion: '1.5' },
    ],
    [{ minVersion: '1', message: '  ' }, { message: null }],
    [{ minVersion: '1', message: ' Nowe lekcje. ' }, { message: 'Nowe lekcje.' }],
    [{ minVersion: '1', android: { storeUrl: 'javascript:alert(1)' } }, { android: { storeUrl: null } }],
    [{ minVersion: '1', android: { storeUrl: 'MARKET://x' } }, { android: { storeUrl: 'MARKET://x' } }],
  ])('reads %j', (body, expected) => {
    expect(parseMobileConfig(body)).toMatchObject(expected);
  });
});

describe('the decision', () => {
  const config = parseMobileConfig({ minVersion: '1.5', latestVersion: '1.6', message: 'Ważne.' });
  const storeUrl = FALLBACK_STORE_URL.android;
  const required = { kind: 'required', minVersion: '1.5', storeUrl, message: 'Ważne.' } as const;

  test.each([
    ['1.4.0', undefined, required],
    ['1.5.0', undefined, { kind: 'available', version: '1.6', storeUrl }],
    ['1.5.0', '1.5.9', { kind: 'available', version: '1.6', storeUrl }],
    ['1.5.0', '1.6', { kind: 'none' }],
    ['1.4.0', '1.6', required],
    ['1.6.0', undefined, { kind: 'none' }],
    ['dev', undefined, { kind: 'none' }],
    [null, undefined, { kind: 'none' }],
  ])('for version %j with %j dismissed', (installed, dismissed, expected) => {
    expect(updateDecision(installed, config, 'android', dismissed)).toEqual(expected);
  });

  test('a required update waits for the end of a call', () => {
    expect(deferDuringCall(required, true)).toEqual({ ...required, kind: 'deferred' });
    expect(deferDuringCall(required, false)).toEqual(required);
  });
});

test('asks at every start, and otherwise once in six hours', () => {
  expect(shouldCheckUpdate('start', 1000, 1000)).toBe(true);
  expect(shouldCheckUpdate('foreground', null, 1000)).toBe(true);
  expect(shouldCheckUpdate('foreground', 0, UPDATE_CHECK_INTERVAL_MS - 1)).toBe(false);
  expect(shouldCheckUpdate('foreground', 0, UPDATE_CHECK_INTERVAL_MS)).toBe(true);
});

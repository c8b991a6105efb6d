// What the Android project needs beside what the packages write into it.

import { copyFile, mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { AndroidConfig, withAndroidManifest, withDangerousMod, type ConfigPlugin } from 'expo/config-plugins';

/** Each permission for one of these would hide the app in the store from devices that lack it. */
const OPTIONAL = ['camera', 'camera.autofocus', 'microphone', 'bluetooth'];

/**
 * At other changes Android makes the app's window anew, which ends a lesson and drops what was typed. A keyboard that is
 * connected to a tablet changes its `navigation`.
 */
const FOLLOWED = ['density', 'fontScale', 'navigation'];

/** React Native finds the italics of a font only under its own name with this ending. */
const ITALICS = ['400Regular', '500Medium', '600SemiBold', '700Bold'];

const withManifest: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    const { manifest } = project.modResults;
    manifest['uses-feature'] = OPTIONAL.map((name) => ({
      $: { 'android:name': `android.hardware.${name}`, 'android:required': 'false' },
    }));
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults);
    activity['android:configChanges'] = [activity['android:configChanges'], ...FOLLOWED].join('|');
    return project;
  });

const withItalics: ConfigPlugin = (config) =>
  withDangerousMod(config, [
    'android',
    async (project) => {
      const { projectRoot, platformProjectRoot } = project.modRequest;
      const folder = join(platformProjectRoot, 'app/src/main/assets/fonts');
      await mkdir(folder, { recursive: true });
      for (const face of ITALICS) {
        const file = `node_modules/@expo-google-fonts/inter/${face}_Italic/Inter_${face}_Italic.ttf`;
        await copyFile(join(projectRoot, file), join(folder, `Inter_${face}_italic.ttf`));
      }
      return project;
    },
  ]);

const withAndroidProject: ConfigPlugin = (config) => withItalics(withManifest(config));
export default withAndroidProject;

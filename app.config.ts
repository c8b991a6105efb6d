import { existsSync } from 'node:fs';
import type { ExpoConfig } from 'expo/config';

const {
  PELVAN_APEX: apex = 'pelvan.example',
  PELVAN_API: apiBaseOverride,
  PELVAN_MOBILE_CONFIG: mobileConfigUrl,
  PELVAN_ISSUER: issuer = `https://auth.${apex}/realms/pelvan`,
  PELVAN_CLIENT_ID: clientId = 'school-app',
  PELVAN_SITE: site,
  PELVAN_WEB_CALENDAR: webCalendar,
  PELVAN_CONNECTION_CHECK: connectionCheck,
  PELVAN_VERSION_CODE: versionCode = '1',
  PELVAN_ROUTES: routes = './src/routes',
} = process.env;

const fonts = [
  'inter/400Regular/Inter_400Regular.ttf',
  'inter/500Medium/Inter_500Medium.ttf',
  'inter/600SemiBold/Inter_600SemiBold.ttf',
  'inter/700Bold/Inter_700Bold.ttf',
  'inter/800ExtraBold/Inter_800ExtraBold.ttf',
  'instrument-sans/500Medium/InstrumentSans_500Medium.ttf',
  'instrument-sans/600SemiBold/InstrumentSans_600SemiBold.ttf',
  'instrument-sans/700Bold/InstrumentSans_700Bold.ttf',
];

/** Of the Firebase project that sends the notifications. Without it the app is built too, and gets none. */
const googleServicesFile = './google-services.json';

/** Android has each widget drawn anew every half hour, its shortest wait: "Jutro" must not stand there in the morning. */
const widget = { resizeMode: 'horizontal|vertical', updatePeriodMillis: 30 * 60_000 };

const config: ExpoConfig = {
  name: 'pelvan',
  slug: 'pelvan',
  version: '0.1.0',
  scheme: 'pelvan2',
  platforms: ['android', 'web'],
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  extra: { apex, apiBaseOverride, mobileConfigUrl, oidc: { issuer, clientId }, site, webCalendar, connectionCheck },
  android: {
    package: 'app.pelvan',
    versionCode: Number(versionCode),
    ...(existsSync(googleServicesFile) && { googleServicesFile }),
    adaptiveIcon: { foregroundImage: './assets/icon.png', backgroundColor: '#0c0d11' },
    permissions: ['android.permission.POST_NOTIFICATIONS'],
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.READ_EXTERNAL_STORAGE',
      // The packages of calls do without these.
      'android.permission.SCHEDULE_EXACT_ALARM',
      'android.permission.ACCESS_WIFI_STATE',
    ],
    intentFilters: [
      // As a second `scheme` it would leave the packages to guess which one the app means.
      { action: 'VIEW', data: [{ scheme: 'app.pelvan' }], category: ['BROWSABLE', 'DEFAULT'] },
      {
        action: 'VIEW',
        autoVerify: true,
        data: [apex, `*.${apex}`].map((host) => ({ scheme: 'https', host, pathPrefix: '/app' })),
        category: ['BROWSABLE', 'DEFAULT'],
      },
    ],
  },
  web: { output: 'single', bundler: 'metro', favicon: './assets/favicon.png', lang: 'pl' },
  experiments: {
    typedRoutes: true,
    reactCompiler: true,
    // A browser loads what a route needs, not what any two routes have in common.
    ...({ chunking: { mode: 'granular' } } as object),
  },
  plugins: [
    ['expo-router', { root: routes, sitemap: false }],
    ['expo-splash-screen', { image: './assets/icon.png', backgroundColor: '#0c0d11', imageWidth: 200 }],
    ['expo-secure-store', { configureAndroidBackup: true }],
    ['expo-notifications', { icon: './assets/notification.png', color: '#d6f558', defaultChannel: 'default' }],
    ['expo-image-picker', { cameraPermission: 'Zrób zdjęcie pracy lub wiadomości' }],
    ['expo-audio', { microphonePermission: 'Nagraj wypowiedź', enableBackgroundPlayback: false }],
    ['expo-font', { fonts: fonts.map((font) => `./node_modules/@expo-google-fonts/${font}`) }],
    './scripts/android-project.ts',
    'expo-document-picker',
    'expo-localization',
    'expo-web-browser',
    '@react-native-community/datetimepicker',
    ['@livekit/react-native-expo-plugin', { android: { audioType: 'communication' } }],
    '@config-plugins/react-native-webrtc',
    [
      'react-native-notify-kit',
      { android: { foregroundService: { types: ['microphone', 'camera', 'mediaPlayback'] } } },
    ],
    [
      'react-native-android-widget',
      {
        widgets: [
          {
            ...widget,
            name: 'NextLesson',
            previewImage: './assets/widgets/NextLesson.png',
            label: 'Najbliższa lekcja',
            description: 'Kiedy, z kim i o czym jest najbliższa lekcja',
            minWidth: '180dp',
            minHeight: '160dp',
            targetCellWidth: 3,
            targetCellHeight: 2,
          },
          {
            ...widget,
            name: 'DayPlan',
            previewImage: './assets/widgets/DayPlan.png',
            label: 'Plan dnia',
            description: 'Dzisiejsze lekcje po kolei',
            minWidth: '250dp',
            minHeight: '240dp',
            targetCellWidth: 4,
            targetCellHeight: 3,
          },
          {
            ...widget,
            name: 'Counters',
            previewImage: './assets/widgets/Counters.png',
            label: 'Czeka na Ciebie',
            description: 'Prośby o termin i nowe wiadomości',
            minWidth: '180dp',
            minHeight: '160dp',
            targetCellWidth: 3,
            targetCellHeight: 2,
          },
        ],
      },
    ],
  ],
};

export default config;

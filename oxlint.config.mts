import { defineConfig, type OxlintOverride } from 'oxlint';

// Who may call whom: a file calls only what stands to the left of its folder.
const FOLDERS = `platform api session ui content courses files scheduling messaging learning notifications live review
  player widgets staff student account shell routes`.split(/\s+/);

const message = `A file calls only what stands to its left: ${FOLDERS.join(' < ')}.`;

const TOOLKIT = [
  {
    name: 'react-native',
    importNames: ['Pressable', 'TouchableOpacity', 'TouchableHighlight', 'TouchableWithoutFeedback'],
    message: 'Take Pressable from #/ui: it looks pressed, and no double tap falls through it.',
  },
  {
    name: 'react-native',
    importNames: ['useWindowDimensions'],
    message:
      "useWindowClass of #/ui/theme has the window's size, useFontScale of #/ui the reader's font size, in a browser too.",
  },
  {
    name: 'expo-router',
    importNames: ['Redirect'],
    message: 'Take ToTab from #/platform/window/go-back: a redirect lays a second set of tabs on top.',
  },
];

const NEIGHBOUR = 'A neighbour is imported by ./ or ../, not from the root.';

const importsIn = (files: string, folder: string, place: number, neighbours: string[]): OxlintOverride => ({
  files: [files],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        paths: folder === 'platform' ? [] : TOOLKIT,
        patterns: [
          {
            // The widgets are drawn anew by whoever changes what they show.
            group: [...FOLDERS.slice(place + 1).map((right) => `#/${right}/**`), '!#/widgets/refresh'],
            message,
          },
          {
            group: ['../../**'],
            message: 'What stands two folders up or more is imported from the root: #/folder/file.',
          },
          ...neighbours.map((group) => ({ group: [group], message: NEIGHBOUR })),
        ],
      },
    ],
  },
});

const imports = FOLDERS.flatMap((folder, place) => [
  importsIn(`src/${folder}/**`, folder, place, []),
  // From here all of the folder is one step up at most.
  importsIn(`src/${folder}/{*,*/*}`, folder, place, [`#/${folder}/**`]),
]);

export default defineConfig({
  plugins: ['typescript', 'unicorn', 'oxc', 'react', 'import', 'promise'],
  categories: { correctness: 'error', suspicious: 'warn' },
  rules: {
    'import/no-cycle': 'error',
    'import/no-duplicates': 'error',
    'react/react-in-jsx-scope': 'off',
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'typescript/no-explicit-any': 'error',
    'typescript/no-floating-promises': 'error',
    'typescript/switch-exhaustiveness-check': ['error', { considerDefaultExhaustiveForUnions: false }],
    'react/capitalized-calls': 'off',
    'import/no-unassigned-import': 'off',
    'unicorn/require-module-specifiers': 'off',
    'typescript/consistent-return': 'off',
    'typescript/no-unsafe-type-assertion': 'off',
  },
  overrides: [
    {
      files: ['test/android-host/**'],
      rules: { 'typescript/no-explicit-any': 'off', 'no-underscore-dangle': 'off' },
    },
    {
      files: ['src/**'],
      rules: {
        'unicorn/no-array-sort': 'off',
        'no-restricted-properties': [
          'error',
          { property: 'toSorted', message: "The phone's engine lacks it: sort a copy, [...list].sort()." },
        ],
      },
    },
    ...imports,
    {
      // What a test plays with stands outside the source.
      files: ['src/**/*.test.*'],
      rules: { 'no-restricted-imports': 'off' },
    },
    {
      // Brings the code of the first pages along with the app's entry.
      files: ['src/shell/first-code.web.ts'],
      rules: { 'no-restricted-imports': 'off' },
    },
    {
      // The end of a stay has every feature forget what was the person's.
      files: ['src/session/leave.ts', 'src/session/provider/*.ts', 'src/session/event-stream.ts'],
      rules: { 'no-restricted-imports': 'off' },
    },
  ],
  ignorePatterns: ['android', 'dist*', '.expo'],
});

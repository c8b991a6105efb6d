module.exports = (api) => {
  const web = api.caller((caller) => caller?.platform === 'web');
  // In a browser there is no second thread, so the copies of the animation code that it would run are left out.
  const animations = { plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] };
  return {
    presets: web ? [animations, ['babel-preset-expo', { worklets: false, reanimated: false }]] : ['babel-preset-expo'],
    plugins: ['./scripts/kit-imports.cjs'],
  };
};

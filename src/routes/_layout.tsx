export { RootLayout as default } from '#/shell/frame/RootLayout';
export { AppFailure as ErrorBoundary } from '#/shell/frame/ScreenFailure';

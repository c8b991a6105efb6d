import type { ErrorBoundaryProps } from 'expo-router';
import { tryAgain } from '#/platform/try-again';
import { ErrorState } from '#/ui';
import { ThemeProvider } from '#/ui/theme';
import { GateColumn } from '../gates/GateColumn';

// What the bundler throws when code doesn't reach the browser.
const isCodeMissing = ({ name }: Error) => name === 'AsyncRequireError';

/** Stands in for a screen that broke, or whose code did not reach the browser. The rest of the app goes on. */
export const ScreenFailure = ({ error, retry }: ErrorBoundaryProps) => (
  <GateColumn>
    <ErrorState
      message={`Nie udało się otworzyć ekranu. ${isCodeMissing(error) ? 'Sprawdź połączenie i spróbuj' : 'Spróbuj'} ponownie.`}
      onRetry={() => tryAgain(retry)}
    />
  </GateColumn>
);

/** The same for the whole app, whose theme is gone with it. */
export const AppFailure = (props: ErrorBoundaryProps) => (
  <ThemeProvider>
    <ScreenFailure {...props} />
  </ThemeProvider>
);

import type { ReactNode } from 'react';
import { View } from 'react-native';
import { errorMessage, NETWORK_MESSAGE } from '#/api/error-text';
import { hadNoReply } from '#/api/problems';
import { space } from '../theme';
import { EmptyState } from './EmptyState';
import { ErrorState } from './ErrorState';
import { Skeleton } from './Skeleton';

export type QueryStateProps = {
  /** Still loading, with nothing to show. */
  isLoading: boolean;
  error?: unknown;
  /** Loaded, and there is nothing. */
  isEmpty?: boolean;
  emptyMessage?: string;
  emptyText?: string;
  onRetry?: () => void;
  children?: ReactNode;
};

const failureText = (error: unknown) =>
  hadNoReply(error) ? NETWORK_MESSAGE : errorMessage(error, 'Nie udało się pobrać danych.');

/** Shows what one query is at: loading, failed, its content, or that there is none. */
export function QueryState({
  isLoading,
  error,
  isEmpty,
  emptyMessage = 'Nic tu jeszcze nie ma.',
  emptyText,
  onRetry,
  children,
}: QueryStateProps) {
  if (isLoading) {
    return (
      <View style={{ paddingVertical: space.sm }}>
        <Skeleton rows={4} />
      </View>
    );
  }
  if (error) return <ErrorState message={failureText(error)} onRetry={onRetry} />;
  if (isEmpty) return <EmptyState title={emptyMessage} text={emptyText} />;
  return children;
}

import { useQuery } from '@tanstack/react-query';
import { useCurrentUser } from '#/session/auth';
import { fetchAssistantSettings, fetchPreferences, saveAssistantSettings, savePreferences } from './api';
import { useSaves } from './saving';

export function useNotificationPreferences() {
  const queryKey = ['notification-preferences', useCurrentUser().uid];
  return { query: useQuery({ queryKey, queryFn: fetchPreferences }), saves: useSaves(queryKey, savePreferences) };
}

export function useAssistantSettings() {
  const queryKey = ['assistant-settings', useCurrentUser().uid];
  return {
    settings: useQuery({ queryKey, queryFn: fetchAssistantSettings, retry: false }).data,
    saves: useSaves(queryKey, saveAssistantSettings),
  };
}

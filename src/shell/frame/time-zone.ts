import { useNavigationContainerRef } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { openCallId } from '#/live/call';
import { onForeground } from '#/platform/app-state';
import { followTimeZone } from '#/platform/time-zone';
import { openWindows } from '#/platform/window/ModalWindow';
import { hasUnsavedInput } from '#/platform/window/unsaved';
import { showNotice } from '#/ui/notices';

const LOOK_MS = 1000;
/** The screens of a test and of a lesson that is read. */
const RUNNING = /"name":"\(top\)\/(?:practice|interactive)\//;

const isFormOpen = () => openWindows() > 0 || hasUnsavedInput();

/**
 * The time zone that the screens show their hours in: they keep their texts, and have to be mounted anew for another
 * one. That waits until nobody would lose anything by it.
 */
export function useTimeZone(): string {
  const [shown, setShown] = useState(followTimeZone);
  const navigation = useNavigationContainerRef();
  const isInUse = useEffectEvent(
    () => isFormOpen() || openCallId() !== undefined || RUNNING.test(JSON.stringify(navigation.getRootState())),
  );
  useEffect(() => {
    let zone = followTimeZone();
    let timer: ReturnType<typeof setInterval> | undefined;
    const stopListening = onForeground(() => {
      const now = followTimeZone();
      if (now === zone) return;
      zone = now;
      clearInterval(timer);
      if (isFormOpen())
        showNotice({
          title: 'Telefon zmienił strefę czasową',
          body: 'Otwarte formularze pokazują jeszcze dawne godziny. Zamknij je, żeby zobaczyć nowe.',
          tone: 'info',
        });
      timer = setInterval(() => {
        if (isInUse()) return;
        clearInterval(timer);
        setShown(zone);
      }, LOOK_MS);
    });
    return () => {
      stopListening();
      clearInterval(timer);
    };
  }, []);
  return shown;
}

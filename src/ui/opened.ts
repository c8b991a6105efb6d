import { useState } from 'react';

/**
 * For a sheet that opens on something: what it shows, also while it leaves and its caller has let go of it, and how
 * often it was opened. That number as a key gives each opening a fresh start. An `id` of null means closed.
 */
export function useOpened<T>(value: T | null, id: string | null) {
  const [opened, setOpened] = useState({ value, id, opening: Number(id !== null) });
  if (id !== opened.id || (value !== null && value !== opened.value)) {
    const isNew = id !== null && id !== opened.id;
    setOpened({ value: value ?? opened.value, id, opening: opened.opening + Number(isNew) });
  }
  return opened;
}

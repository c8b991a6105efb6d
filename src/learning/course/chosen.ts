// The course a student works in, where there are several. Kept on the device, and forgotten on a change of school.

import { useEffect } from 'react';
import { createStore, useStore } from '#/api/store';
import { storage } from '#/platform/storage/storage';

const STORAGE_KEY = 'pelvan.practice.course';
const chosen = createStore<string | null>(null);
let settled = false;

// Without storage the choice lives as long as the app runs.
const ignore = () => null;

/** Takes over the choice of an earlier run, unless a newer one was made while it was being read. */
async function restore() {
  if (settled) return;
  const stored = await storage.get(STORAGE_KEY).catch(ignore);
  if (settled) return;
  settled = true;
  if (stored) chosen.set(stored);
}

export function chooseCourse(courseId: string): void {
  settled = true;
  chosen.set(courseId);
  void storage.set(STORAGE_KEY, courseId).catch(ignore);
}

export function resetChosenCourse(): void {
  settled = true;
  chosen.set(null);
  void storage.remove(STORAGE_KEY).catch(ignore);
}

export function useChosenCourse(): string | null {
  useEffect(() => void restore(), []);
  return useStore(chosen);
}

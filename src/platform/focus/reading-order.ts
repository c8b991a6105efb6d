import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';

/**
 * For a row that a list lays in its place by itself: has the list read out, and gone through by keyboard, in the order
 * in which its rows are seen. A phone sees to that.
 */
export function useReadingOrder(_row: RefObject<ComponentRef<typeof View> | null>, _place: number) {}

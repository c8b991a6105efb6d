// The widgets on the home screen. Android draws each as a picture, from a tree of boxes and texts.

import type { JSX } from 'react';
import {
  getWidgetInfo,
  registerWidgetTaskHandler,
  requestWidgetUpdateById,
  type WidgetTaskHandler,
} from 'react-native-android-widget';

export { FlexWidget, TextWidget } from 'react-native-android-widget';
export type { WidgetTaskHandler };

/** Names the task that Android starts, without any screen, when a widget is to be drawn. */
export const onWidgetTask = (handler: WidgetTaskHandler): void => registerWidgetTaskHandler(handler);

/** Whether one of these stands on the home screen. */
export async function isAnyPlaced(widgetNames: readonly string[]): Promise<boolean> {
  const placed = await Promise.all(widgetNames.map(getWidgetInfo));
  return placed.flat().length > 0;
}

/** Draws all widgets of that name anew; there may be none. */
export async function redrawWidgets(widgetName: string, draw: () => JSX.Element): Promise<void> {
  // One by one: the package's call for all of a name neither waits for the drawing nor tells when it fails.
  for (const { widgetId } of await getWidgetInfo(widgetName))
    await requestWidgetUpdateById({ widgetName, widgetId, renderWidget: draw });
}

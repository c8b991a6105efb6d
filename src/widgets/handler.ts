import type { WidgetTaskHandler } from '../platform/background';

/** Draws a home-screen widget. There are none yet. */
export const widgetTaskHandler: WidgetTaskHandler = async () => {};

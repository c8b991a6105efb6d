import type { WidgetTaskHandler } from '#/platform/system/home-widgets';
import { EmptyWidget } from './drawing/EmptyWidget';
import { renderWidgetFor } from './drawing/snapshot';

/** Draws one widget, whenever Android asks for it. */
export const widgetTaskHandler: WidgetTaskHandler = async ({ widgetInfo, widgetAction, renderWidget }) => {
  if (widgetAction === 'WIDGET_DELETED') return;
  try {
    if (widgetAction === 'WIDGET_ADDED') renderWidget(EmptyWidget({ reason: 'Ładowanie planu…' }));
    renderWidget(await renderWidgetFor(widgetInfo.widgetName));
  } catch (failure) {
    const message = failure instanceof Error && failure.message;
    try {
      renderWidget(EmptyWidget({ reason: `Błąd widgetu: ${message || 'nieznany'}` }));
    } catch {
      // Then the widget stays as it is: a task that fails would close the app.
    }
  }
};

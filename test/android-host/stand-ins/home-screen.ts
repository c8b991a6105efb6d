// The phone's home screen, with at most one widget of a name. It stays as it is when the app is closed.

import { call } from './events.ts';
import { widgets } from './memory.ts';

const isPlaced = (name: string) => widgets.get(name) !== null;
const idOf = (name: string) => widgets.keys().indexOf(name) + 1;

const textsOf = ({ props, children = [] }: any): string[] => [
  ...(props.text ? [props.text] : []),
  ...children.flatMap(textsOf),
];

export const homeScreen = {
  getWidgetInfo: async (name: string) => (isPlaced(name) ? [{ widgetName: name, widgetId: idOf(name) }] : []),
  drawWidgetById: ({ light }: any, name: string) =>
    widgets.set(name, [widget(name), textsOf(light).join('\n')].filter(Boolean).join('\n\n')),
};

let lastTask = 0;
const ask = (widgetName: string, widgetAction: string) =>
  call('AppRegistry').startHeadlessTask(++lastTask, 'RNWidgetBackgroundTask', {
    widgetName,
    widgetAction,
    widgetId: idOf(widgetName),
  });

export function addWidget(name: string) {
  widgets.set(name, '');
  ask(name, 'WIDGET_ADDED');
}
export function redrawWidget(name: string) {
  if (!isPlaced(name)) widgets.set(name, '');
  ask(name, 'WIDGET_UPDATE');
}
export const widget = (name: string): string => widgets.get(name) ?? '';

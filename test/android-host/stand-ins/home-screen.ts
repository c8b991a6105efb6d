// The phone's home screen, with at most one widget of a name.
import { call } from './events.ts';

/** What each has shown, the latest last. */
const widgets = new Map<string, string[]>();
const idOf = (name: string) => [...widgets.keys()].indexOf(name) + 1;

const textsOf = ({ props, children = [] }: any): string[] => [
  ...(props.text ? [props.text] : []),
  ...children.flatMap(textsOf),
];

export const homeScreen = {
  getWidgetInfo: async (name: string) => (widgets.has(name) ? [{ widgetName: name, widgetId: idOf(name) }] : []),
  drawWidgetById: ({ light }: any, name: string) => void widgets.get(name)!.push(textsOf(light).join('\n')),
};

let lastTask = 0;
const ask = (widgetName: string, widgetAction: string) =>
  call('AppRegistry').startHeadlessTask(++lastTask, 'RNWidgetBackgroundTask', {
    widgetName,
    widgetAction,
    widgetId: idOf(widgetName),
  });

export function addWidget(name: string) {
  widgets.set(name, []);
  ask(name, 'WIDGET_ADDED');
}
export function redrawWidget(name: string) {
  if (!widgets.has(name)) widgets.set(name, []);
  ask(name, 'WIDGET_UPDATE');
}
export const widget = (name: string): string => (widgets.get(name) ?? []).join('\n\n');

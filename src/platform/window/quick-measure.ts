// react-native-web finds a view's place by adding up those of all that it lies in. That takes half a millisecond for
// each row of a list that has got its size, and a place in the view around it says as much.

import { UIManager } from 'react-native';

type Tell = (x: number, y: number, width: number, height: number, pageX: number, pageY: number) => void;

const reactNativeWeb = UIManager as unknown as { measure: (view: HTMLElement, tell: Tell) => void };

reactNativeWeb.measure = (view, tell) => {
  setTimeout(() => {
    const around = view.parentElement;
    if (!around || !view.isConnected) return;
    const isWithin = view.offsetParent === around;
    const x = view.offsetLeft + (isWithin ? around.clientLeft - around.scrollLeft : -around.offsetLeft);
    const y = view.offsetTop + (isWithin ? around.clientTop - around.scrollTop : -around.offsetTop);
    const { left, top } = view.getBoundingClientRect();
    tell(x, y, view.offsetWidth, view.offsetHeight, left, top);
  });
};

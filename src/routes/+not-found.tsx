import { ToTab } from '#/platform/window/go-back';

export default function NotFound() {
  return <ToTab />;
}

import { ToTab } from '#/platform/window/go-back';

/** Where the sign-in page leads back to. The session takes the answer itself. */
export default function AuthCallback() {
  return <ToTab />;
}

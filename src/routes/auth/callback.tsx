import { Redirect } from 'expo-router';

/** Where the sign-in page leads back to. The session takes the answer itself. */
export default function AuthCallback() {
  return <Redirect href="/" />;
}

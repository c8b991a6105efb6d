// A call needs tools that browsers have and phones lack. They are heavy: load this with the call, not with the app.
import { registerGlobals } from '@livekit/react-native';

registerGlobals();

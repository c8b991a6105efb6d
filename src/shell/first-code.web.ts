// Every page needs these. Here they come in one file with the app's entry, and not in eighty small ones after it.
import './frame/RootLayout';
import './frame/TabsLayout';

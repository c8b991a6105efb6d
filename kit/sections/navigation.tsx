import { useState } from 'react';
import { View } from 'react-native';
import { AuthContext, type AuthContextValue } from '#/session/auth';
import { NavBar } from '#/ui';
import { useWindowClass } from '#/ui/theme';
import Part from '../Part';

const TABS = [
  { name: 'index', title: 'Dziś', tabBarBadge: 2 },
  { name: 'learn', title: 'Nauka' },
  { name: 'lessons', title: 'Lekcje' },
  { name: 'messages', title: 'Wiadomości', tabBarBadge: '99+' },
  { name: 'profile', title: 'Profil' },
];
const routes = TABS.map(({ name }) => ({ key: name, name }));
const descriptors = Object.fromEntries(TABS.map(({ name, ...options }) => [name, { options }]));
const auth = { user: { name: 'Zofia Kowalska', initials: 'ZK' } } as AuthContextValue;

export default function Navigation() {
  const { rail } = useWindowClass();
  const [index, setIndex] = useState(0);
  return (
    <Part name="NavBar" stack>
      <AuthContext value={auth}>
        <View style={rail && { flexDirection: 'row', height: 480 }}>
          <NavBar
            state={{ index, routes }}
            descriptors={descriptors}
            emitter={{ emit: () => ({ defaultPrevented: false }) }}
            navigateToTab={(key) => setIndex(routes.findIndex((route) => route.key === key))}
          />
        </View>
      </AuthContext>
    </Part>
  );
}

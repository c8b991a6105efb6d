import { accounts, users, type AccountName, type Role } from '../people/people.ts';

const ROLES: Record<Role, string> = {
  TENANT_OWNER: 'Właściciel',
  TENANT_ADMIN: 'Administrator',
  TEACHER: 'Nauczyciel',
  STUDENT: 'Kursant',
  BILLING_MANAGER: 'Finanse',
};

/** What an account is, and in which school. */
export function placesOf(name: AccountName): string[] {
  const places = users
    .filter(({ account }) => account === name)
    .map(({ school, roles }) => `${roles.map((role) => ROLES[role]).join(', ')} · ${school.name}`);
  return places.length > 0 ? places : ['Jeszcze bez szkoły'];
}

const initials = (fullName: string) =>
  fullName
    .split(' ')
    .map((word) => word[0])
    .join('');

const button = (name: AccountName, index: number) => {
  return `<li><button name="person" value="${name}">
    <span class="face" style="--turn: ${index * 36}deg" aria-hidden="true">${initials(accounts[name])}</span>
    <span><strong>${accounts[name]}</strong>${placesOf(name)
      .map((place) => `<small>${place}</small>`)
      .join('')}</span>
  </button></li>`;
};

const style = `
  :root { color-scheme: light dark; --bg: #f6f7f9; --card: #fff; --line: #dddee1; --hover: #eff0f2; --text: #0b0d13;
    --muted: #52555b; --focus: #5d6c00; --face: 90%; --ink: 28% }
  @media (prefers-color-scheme: dark) { :root { --bg: #0c0d11; --card: #131519; --line: #2c2e32; --hover: #24262a;
    --text: #fff; --muted: #abaeb3; --focus: #d6f558; --face: 28%; --ink: 90% } }
  * { box-sizing: border-box }
  body { margin: 0; background: var(--bg); color: var(--text); font: 16px/1.4 Inter, system-ui, sans-serif }
  main { max-width: 480px; margin: auto; padding: 28px 16px }
  h1 { margin: 0 0 4px; font-size: 26px; line-height: 1.2; letter-spacing: -0.02em }
  p { margin: 0 0 20px; color: var(--muted) }
  ul { display: grid; gap: 8px; margin: 0; padding: 0; list-style: none }
  button { display: flex; align-items: center; gap: 12px; width: 100%; min-height: 64px; padding: 10px 12px;
    border: 1px solid var(--line); border-radius: 14px; background: var(--card); color: inherit; font: inherit;
    text-align: start; cursor: pointer }
  button:hover { background: var(--hover) }
  button:focus-visible { outline: 3px solid var(--focus); outline-offset: 2px }
  strong, small { display: block }
  strong { font-weight: 600 }
  small { color: var(--muted); font-size: 14px }
  .face { display: grid; flex: none; place-items: center; width: 42px; height: 42px; border-radius: 50%;
    background: hsl(var(--turn) 60% var(--face)); color: hsl(var(--turn) 70% var(--ink)); font-weight: 600 }
  .cancel { justify-content: center; margin-top: 12px; border-color: transparent; background: none; color: var(--muted) }
`;

/** Where a person says who they are. There are no passwords here: this school is only for trying the app. */
export const signInPage = () => `<!doctype html>
<html lang="pl">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width">
  <title>Kim dziś jesteś?</title>
  <style>${style}</style>
  <main>
    <h1>Kim dziś jesteś?</h1>
    <p>To szkoła na próbę: bez haseł, a po ponownym uruchomieniu wszystko wraca na swoje miejsce.</p>
    <form method="post">
      <ul>${(Object.keys(accounts) as AccountName[]).map(button).join('')}</ul>
      <button class="cancel" name="person" value="">Anuluj</button>
    </form>
  </main>
</html>`;

// What the school pays its AI with.

import type { SentBalance, SentWallet } from '#/review/credits/queries.ts';
import type { CreditCharge, CreditLot } from '#/review/credits/types.ts';
import { at, emit, idOf, iso, minutesAgo, newId, now, perSchool, Problem, routes } from '../base/index.ts';
import { isStaff, users, type User } from '../people/people.ts';
import { sowa, type School } from '../people/schools.ts';

type Wallet = { lots: CreditLot[]; charges: CreditCharge[] };

const POOL = 500;
const CYCLE_DAYS = 30;
const startedAt = () => at(-12, '00:00');

const lot = (source: string, granted: number, remaining: number, days: number | null): CreditLot => ({
  id: idOf(`credits/${source}`),
  source,
  granted,
  remaining,
  grantedAt: startedAt(),
  expiresAt: days === null ? null : at(days, '00:00'),
});

const charge = (action: string, occurredAt: string, credits: number, fields: Partial<CreditCharge> = {}) => ({
  id: newId(),
  occurredAt,
  action,
  quantity: 1,
  status: 'CHARGED',
  credits,
  creditsCharged: credits,
  refunded: 0,
  ...fields,
});

/** Only the one school has bought any. */
const wallets = perSchool<Wallet | null>((school) =>
  school === sowa
    ? {
        lots: [
          lot('PLAN', POOL, 312, CYCLE_DAYS - 12),
          lot('WELCOME', 50, 12.5, 5),
          lot('PACKAGE', 200, 200, null),
          lot('REFUND', 8, 8, 90),
        ],
        charges: [
          charge('LESSON_AI', minutesAgo(70), 12, { quantity: 45 }),
          charge('STUDENT_NOTES', minutesAgo(68), 4),
          charge('DAILY_BRIEF', at(0, '06:00'), 1),
          charge('LESSON_QUESTIONS', at(-1, '18:40'), 6, { quantity: 3 }),
          charge('COURSE_MATERIAL', at(-2, '11:20'), 9, { refunded: 9 }),
          charge('LESSON_AI', at(-3, '17:55'), 15, { quantity: 60, status: 'PARTIAL', creditsCharged: 7 }),
          charge('COURSE_PLAN', at(-4, '09:10'), 20, { status: 'INSUFFICIENT', creditsCharged: 0 }),
          charge('WHITEBOARD_ITEM', at(-6, '16:05'), 2, { quantity: 2 }),
          charge('LESSON_QUESTIONS', at(-9, '10:30'), 156, { quantity: 78 }),
        ],
      }
    : null,
);

const pays = ({ roles }: User) =>
  roles.some((role) => ['TENANT_OWNER', 'TENANT_ADMIN', 'BILLING_MANAGER'].includes(role));

const warn = (school: School) => {
  const payers = users.filter((one) => one.school === school && pays(one));
  emit(
    payers.map(({ id }) => `user:${id}` as const),
    'credits.alert',
  );
};

const walletOf = (me: User): Wallet => {
  const { school } = me;
  if (!pays(me) && !isStaff(me)) throw new Problem(403, 'forbidden');
  const wallet = wallets(school);
  if (!wallet) throw new Problem(404, 'not_found');
  return wallet;
};

const balanceOf = ({ lots }: Wallet) => lots.reduce((sum, { remaining }) => sum + remaining, 0);

const alertOf = (wallet: Wallet) => {
  const balance = balanceOf(wallet);
  return balance === 0 ? 'DEPLETED' : balance < POOL / 5 ? 'LOW' : 'NONE';
};

/** Takes credits from what runs out first. */
export function spend(school: School, action: string, credits: number) {
  const wallet = wallets(school);
  if (!wallet || balanceOf(wallet) < credits) throw new Problem(402, 'insufficient_credits');
  let left = credits;
  for (const one of wallet.lots.toSorted((a, b) => (a.expiresAt ?? '9').localeCompare(b.expiresAt ?? '9'))) {
    const taken = Math.min(one.remaining, left);
    one.remaining -= taken;
    left -= taken;
  }
  wallet.charges.unshift(charge(action, iso(), credits));
  if (alertOf(wallet) !== 'NONE') warn(school);
}

/** Leaves the school with just so many credits. */
export function setCredits(credits: number) {
  const wallet = wallets(sowa)!;
  wallet.lots = credits > 0 ? [lot('PLAN', POOL, credits, CYCLE_DAYS - 12)] : [];
  warn(sowa);
}

const inTime = (me: User, from = '', to = iso(now())) =>
  walletOf(me).charges.filter(({ occurredAt }) => occurredAt >= from && occurredAt <= to);

export const creditRoutes = routes()
  .get('/ai-credits', (c) => {
    const wallet = walletOf(c.var.me);
    const cycle = {
      startedAt: startedAt(),
      nextPoolResetAt: at(CYCLE_DAYS - 12, '00:00'),
      poolCreditsPerCycle: POOL,
    };
    return c.json<SentWallet>({ balance: balanceOf(wallet), alert: alertOf(wallet), cycle, lots: wallet.lots });
  })

  .get('/ai-credits/balance', (c) => {
    const wallet = walletOf(c.var.me);
    return c.json<SentBalance>({
      balance: balanceOf(wallet),
      alert: alertOf(wallet),
      cycleStartedAt: startedAt(),
    });
  })

  .get('/ai-credits/charges/summary', (c) => {
    const charges = inTime(c.var.me, c.req.query('from'), c.req.query('to'));
    const items = Map.groupBy(charges, ({ action }) => action);
    return c.json({
      from: c.req.query('from'),
      to: c.req.query('to'),
      items: [...items].map(([action, all]) => ({ action, count: all.length, creditsCharged: total(all) })),
      totalCharged: total(charges),
    });
  })

  .get('/ai-credits/charges', (c) =>
    c.json(inTime(c.var.me, c.req.query('from'), c.req.query('to')).slice(0, Number(c.req.query('limit')))),
  );

function total(charges: readonly CreditCharge[]) {
  return charges.reduce((sum, { creditsCharged, refunded }) => sum + creditsCharged - refunded, 0);
}

// The school's clock, as each of its replies tells it: a phone's own may be minutes off.

let aheadMs = 0;

/** A reply names the second in which it set out, so this clock is a little late, and never early. */
export function noteSchoolTime(response: Response) {
  const sentAt = Date.parse(response.headers.get('date') ?? '');
  if (!Number.isNaN(sentAt)) aheadMs = sentAt - Date.now();
}

export const schoolTime = () => Date.now() + aheadMs;

export function greetingAt(now: Date): string {
  const hour = now.getHours();
  return hour >= 4 && hour < 18 ? 'Dzień dobry' : 'Dobry wieczór';
}

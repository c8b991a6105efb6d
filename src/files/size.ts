// Sizes as every row and every limit shows them.

const UNITS = ['B', 'KB', 'MB', 'GB', 'TB'];
const LAST = UNITS.length - 1;

const decimalsOf = (value: number, unit: number) => (unit === 0 || value >= 100 ? 0 : value < 10 ? 2 : 1);

const round = (value: number, decimals: number) => Math.round(value * 10 ** decimals) / 10 ** decimals;

/** 1,5 MB */
export function formatBytes(bytes: number): string {
  let value = Number.isFinite(bytes) && bytes > 0 ? bytes : 0;
  let unit = 0;
  while (value >= 1024 && unit < LAST) {
    value /= 1024;
    unit++;
  }
  value = round(value, decimalsOf(value, unit));
  if (value >= 1024 && unit < LAST) {
    value /= 1024;
    unit++;
    value = round(value, decimalsOf(value, unit));
  }
  return `${String(value).replace('.', ',')} ${UNITS[unit]}`;
}

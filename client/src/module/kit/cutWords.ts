/** "7.5折": tenths of the full price. */
export function cutWords(cost: number, full: number): string {
  const tenths = Math.round((cost / full) * 100) / 10;
  return `${Math.min(Math.max(tenths, 0.1), 9.9)}折`;
}

export const cSecond = 1000;
export const cMinute = 60 * cSecond;
export const cHour = 60 * cMinute;
export const cDay = 24 * cHour;

/** The entries of a list of unit labels. */
export enum TimeLabelType {
  Day,
  Hour,
  Minute,
  Second,
}

const UNIT_MS = [cDay, cHour, cMinute, cSecond];

/** A span in its two largest units: "45分30秒". */
export function formatTimeDiff(diffMS: number, labels: readonly string[]): string {
  const span = Math.max(0, diffMS);
  const { Day, Hour, Minute } = TimeLabelType;
  const large = span >= cDay ? Day : span >= cHour ? Hour : Minute;
  const rest = Math.floor((span % UNIT_MS[large]) / UNIT_MS[large + 1]);
  return `${Math.floor(span / UNIT_MS[large])}${labels[large]}${rest}${labels[large + 1]}`;
}

/** The length of a text as it shows: a character above code 255 counts two. */
export function shownLength(text: string): number {
  return text.length + (text.match(/[\u0100-\uffff]/g)?.length ?? 0);
}

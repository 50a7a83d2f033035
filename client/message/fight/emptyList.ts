/** For pooled lists: setting the length to 0 would give their memory away, and this keeps it. */
export function emptyList(list: unknown[]): void {
  while (list.length > 0) list.pop();
}

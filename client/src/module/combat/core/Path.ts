/** A URL in three pieces. */
export class Path {
  dir = "";
  basename = "";
  ext = ""; // with its dot

  get fullPath(): string {
    return `${this.dir}/${this.basename}${this.ext}`;
  }

  init(url: string): this {
    const dot = url.lastIndexOf(".");
    const stem = dot < 0 ? url : url.slice(0, dot);
    const slash = stem.lastIndexOf("/");
    this.ext = url.slice(stem.length);
    this.basename = stem.slice(slash + 1);
    // Without the clamp a missing slash, -1, would count from the end: "abc" would get the dir
    // "ab" instead of none.
    this.dir = stem.slice(0, Math.max(slash, 0));
    return this;
  }
}

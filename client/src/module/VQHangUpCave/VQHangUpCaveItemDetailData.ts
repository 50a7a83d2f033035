/** A row of the tree that explains a line's output. */
export class VQHangUpCaveItemDetailData {
  static of(name: string, value: number | string, more: Partial<VQHangUpCaveItemDetailData> = {}) {
    return Object.assign(new VQHangUpCaveItemDetailData(), { detail: [name, String(value)] }, more);
  }

  /** The value is a percentage. */
  isp = true;
  isline = false;
  child: VQHangUpCaveItemDetailData[] = [];
  /** The name, then the value. */
  detail: string[] = [];

  get valueText(): string {
    return this.isp ? `+${this.detail[1]}%` : this.detail[1];
  }
}

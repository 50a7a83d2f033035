const HEADLESS_ADDRESS = "http://localhost/";

export interface ChosenFile {
  name: string;
  text: string;
}

/** The page around the game. Without one, what it is asked to do is only written down. */
class Page {
  /** What was asked for without a page: "reload", "open <address>", "script <address>" … */
  readonly requests: string[] = [];
  /** What is chosen without a page. */
  fileToChoose: ChosenFile | undefined = undefined;
  private pretendedAddress: string | undefined;

  get address(): string {
    return this.pretendedAddress ?? globalThis.window?.location.href ?? HEADLESS_ADDRESS;
  }

  /** Changes what the game takes for the address; the page stays where it is. */
  set address(address: string) {
    this.pretendedAddress = address;
  }

  get secure(): boolean {
    return this.address.startsWith("https:");
  }

  /** The script that the page has begun with, as it spells it: each version has its own. */
  get entry(): string | null | undefined {
    return globalThis.document?.querySelector("script[type=module][src]")?.getAttribute("src");
  }

  /** The same address past every cache, which may keep an old page for hours. */
  get freshAddress(): string {
    const fresh = new URL(this.address);
    fresh.searchParams.set("at", `${Date.now()}`);
    return fresh.href;
  }

  /** A parameter of the address, or null. */
  parameter(name: string): string | null {
    return new URL(this.address).searchParams.get(name);
  }

  getGlobal<T>(name: string): T | undefined {
    return Reflect.get(globalThis, name);
  }

  setGlobal(name: string, value: unknown): void {
    Reflect.set(globalThis, name, value);
  }

  reload(): void {
    if (!this.onlyNoted("reload")) location.replace(this.freshAddress);
  }

  /** Opens a web link in a new window. False for anything but http and https. */
  openLink(link: string): boolean {
    if (!/^https?:\/\//i.test(link)) return false;
    if (!this.onlyNoted(`open ${link}`)) window.open(link, "_blank", "noopener,noreferrer");
    return true;
  }

  /** Runs a script of the page's own origin; tells whether it loaded. */
  async loadScript(path: string, type: "script" | "module" = "script"): Promise<boolean> {
    if (new URL(path, this.address).origin !== new URL(this.address).origin) return false;
    if (this.onlyNoted(`script ${path}`)) return true;
    const script = document.createElement("script");
    if (type === "module") script.type = type;
    script.src = path;
    return new Promise((resolve) => {
      script.onload = () => resolve(true);
      script.onerror = () => resolve(false);
      document.head.append(script);
    });
  }

  removeElement(id: string): void {
    if (!this.onlyNoted(`remove ${id}`)) document.getElementById(id)?.remove();
  }

  /**
   * Lets the user choose a file with one of these endings (".json"), and reads it. Undefined when he
   * chooses none; fails when it cannot be read. A browser opens its chooser only soon after a tap or key.
   */
  async chooseFile(...endings: string[]): Promise<ChosenFile | undefined> {
    if (this.onlyNoted(`choose ${endings.join()}`)) return this.fileToChoose;
    const chooser = document.createElement("input");
    chooser.type = "file";
    chooser.accept = endings.join();
    const file = await new Promise<File | undefined>((resolve) => {
      chooser.onchange = () => resolve(chooser.files?.[0]);
      chooser.oncancel = () => resolve(undefined);
      chooser.click();
    });
    return file && { name: file.name, text: await file.text() };
  }

  /** Offers a text as a file to save. */
  download(fileName: string, text: string): void {
    if (this.onlyNoted(`download ${fileName}`)) return;
    const link = document.createElement("a");
    link.href = URL.createObjectURL(new Blob([text], { type: "text/plain" }));
    link.download = fileName;
    link.click();
    setTimeout(() => URL.revokeObjectURL(link.href));
  }

  /** Tells whether the text reached the clipboard. */
  async copyText(text: string): Promise<boolean> {
    if (this.onlyNoted(`copy ${text}`)) return true;
    try {
      await navigator.clipboard.writeText(text);
      return true;
    } catch {
      return false;
    }
  }

  reset(): void {
    this.requests.length = 0;
    this.fileToChoose = undefined;
    this.pretendedAddress = undefined;
  }

  private onlyNoted(request: string): boolean {
    if (globalThis.window) return false;
    this.requests.push(request);
    return true;
  }
}

export const page = new Page();

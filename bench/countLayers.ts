/** Lets a page tell how often it paints each pixel: while the counter is on, each layer adds 1 to the canvas. */
import type { Page } from "playwright-core";

/** What PixiJS paints with ends by setting `finalColor`. */
const COUNT = `{
  const gl = WebGL2RenderingContext.prototype;
  window.layerCounter = { draws: 0, isOn: false };
  const { shaderSource, clear, drawElements, drawArrays } = gl;
  gl.shaderSource = function (shader, source) {
    const isFragment = this.getShaderParameter(shader, this.SHADER_TYPE) === this.FRAGMENT_SHADER;
    if (isFragment && source.includes("finalColor"))
      source = source.replace(/void\\s+main\\s*\\((\\s*void)?\\s*\\)/, "void paintLayer()") +
        "\\nuniform float countsLayers;" +
        "\\nvoid main() { paintLayer(); if (countsLayers > 0.5) finalColor = vec4(1.0 / 255.0); }";
    shaderSource.call(this, shader, source);
  };
  gl.clear = function (what) {
    const colour = this.getParameter(this.COLOR_CLEAR_VALUE);
    if (layerCounter.isOn) this.clearColor(0, 0, 0, 0);
    clear.call(this, what);
    this.clearColor(...colour);
  };
  const counted = (draw) => function (...call) {
    layerCounter.draws++;
    if (!layerCounter.isOn) return draw.apply(this, call);
    const counts = this.getUniformLocation(this.getParameter(this.CURRENT_PROGRAM), "countsLayers");
    const isBlending = this.isEnabled(this.BLEND);
    const factors = ["SRC_RGB", "DST_RGB", "SRC_ALPHA", "DST_ALPHA"].map((factor) =>
      this.getParameter(this["BLEND_" + factor]));
    this.uniform1f(counts, 1);
    this.enable(this.BLEND);
    this.blendFunc(this.ONE, this.ONE);
    draw.apply(this, call);
    this.uniform1f(counts, 0);
    this.blendFuncSeparate(...factors);
    if (!isBlending) this.disable(this.BLEND);
  };
  gl.drawElements = counted(drawElements);
  gl.drawArrays = counted(drawArrays);
}`;

/** Before the page is opened. */
export async function countLayers(page: Page): Promise<void> {
  // An init script runs before the page's own, so shaders are already rewritten when they are
  // first compiled. The old `main` becomes `paintLayer`, and a new one calls it and then, if
  // `countsLayers` is set, replaces the colour with 1/255. While the counter is on, clearing
  // empties the canvas to zero and blending adds source to target: a pixel under three layers
  // reads 3, and 255 is the most that 8 bits can hold. Each draw puts uniform and blending back,
  // so that normal painting can go on.
  await page.addInitScript(COUNT);
}

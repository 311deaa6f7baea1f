import { readFile, writeFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'vite'

const source = import.meta.dirname

/** Builds `editor.html`, `rich_editor.js` and `style.css`, which the native apps contain and load as files. */
export async function buildEditor(outDir) {
  await build({
    configFile: false,
    root: source,
    logLevel: 'warn',
    build: {
      outDir: resolve(outDir),
      emptyOutDir: false,
      // The oldest web views that the app supports.
      target: ['chrome57', 'ios10.3'],
      lib: {
        entry: 'rich_editor.ts',
        formats: ['iife'],
        name: 'richEditor',
        fileName: () => 'rich_editor.js',
        cssFileName: 'style',
      },
    },
  })
  const page = await readFile(join(source, 'editor.html'), 'utf8')
  await writeFile(join(outDir, 'editor.html'), page.replace(/\n\s*/g, ''))
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildEditor(join(source, '../dist/editor'))

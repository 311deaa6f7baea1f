/*
 * Sets up linting: strict TypeScript and recommended Vue presets, then this project's exceptions,
 * then import limits that keep the page sets apart. Later entries win for the files they match, so
 * the exceptions must follow the presets.
 */
import pluginVue from 'eslint-plugin-vue'
import tseslint from 'typescript-eslint'
import { pageSets } from './scripts/pageSets.js'

/** Forbids files of `folder` to import from the `others`, by alias or relative path, statically or with `import()`. */
function keepApart(folder, others) {
  const names = others.join('|')
  const selector = `:matches(ImportDeclaration, ImportExpression, ExportAllDeclaration, ExportNamedDeclaration)[source.value=/^(#|(\\.\\.\\u002F)+)(${names})(\\u002F|$)/]`
  return {
    files: [`${folder}/**/*.{ts,vue}`],
    ignores: ['**/*.browser.ts'],
    rules: {
      'no-restricted-syntax': ['error', { selector, message: `${folder}/ imports from none of ${others.join(', ')}.` }],
    },
  }
}

/**
 * Each folder gets one block naming all its forbidden folders, since a second
 * `no-restricted-syntax` for the same files would replace the first.
 */
export default tseslint.config(
  { ignores: ['dist/', 'node_modules/', '.cache/', 'test-results/'] },
  ...tseslint.configs.strict,
  ...pluginVue.configs['flat/recommended'],
  // Prettier takes care of the layout.
  pluginVue.configs['no-layout-rules'],
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: tseslint.parser } } },
  {
    rules: {
      'no-undef': 'off',
      eqeqeq: 'error',
      'no-console': 'off',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      '@typescript-eslint/no-dynamic-delete': 'off',
      '@typescript-eslint/no-invalid-void-type': 'off',
      '@typescript-eslint/no-empty-function': 'off',
    },
  },
  { files: ['**/*.test.ts', '**/*.browser.ts'], rules: { '@typescript-eslint/no-non-null-assertion': 'off' } },
  keepApart('common', [...pageSets, 'simulator']),
  ...pageSets.map((set) => keepApart(set, [...pageSets.filter((other) => other !== set), 'simulator'])),
)
